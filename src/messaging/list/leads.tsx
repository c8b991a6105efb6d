// The picture before the name of a person or a channel.

import { View } from 'react-native';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Icon } from '#/ui';
import { radius, useTheme } from '#/ui/theme';

export const NameAvatar = ({ name, size = 36 }: { name?: string | null; size?: number }) => (
  // The name itself always stands beside it.
  <View aria-hidden>
    <Avatar initials={initialsOf(name ?? '')} size={size} />
  </View>
);

/** `muted` is for the school's own announcements. */
export function ChannelLead({ size = 36, muted = false }: { size?: number; muted?: boolean }) {
  const { c } = useTheme();
  return (
    <View
      style={{
        width: size,
        height: size,
        alignItems: 'center',
        justifyContent: 'center',
        borderWidth: muted ? 1 : 0,
        borderColor: c.border,
        borderRadius: radius.tile,
        backgroundColor: muted ? c.fill : c.chipBg,
      }}
    >
      <Icon name="megaphone" size={Math.round(size / 2)} strokeWidth={2} color={muted ? c.muted2 : c.chipFg} />
    </View>
  );
}
