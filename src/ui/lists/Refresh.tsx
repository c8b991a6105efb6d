import { useState } from 'react';
import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useTheme } from '../theme';

type Props = Omit<RefreshControlProps, 'refreshing' | 'onRefresh'> & {
  /** The indicator shows until what this gives back has settled. */
  onRefresh: () => unknown;
  /** Shows the indicator also while the caller refreshes by itself. */
  refreshing?: boolean | null;
};

/** Pull to refresh, for a scroll view's `refreshControl`. */
export function Refresh({ onRefresh, refreshing, ...rest }: Props) {
  const { c } = useTheme();
  const [pulled, setPulled] = useState(false);

  const refresh = async () => onRefresh();
  const pull = () => {
    setPulled(true);
    const settle = () => setPulled(false);
    // What went wrong is told by the caller.
    refresh().then(settle, settle);
  };

  return (
    <RefreshControl
      {...rest}
      refreshing={pulled || Boolean(refreshing)}
      onRefresh={pull}
      tintColor={c.muted}
      colors={[c.lime]}
      progressBackgroundColor={c.surface}
    />
  );
}
