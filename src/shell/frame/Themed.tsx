import { StatusBar, View } from 'react-native';
import { useTheme } from '#/ui/theme';
import { useAppUpdate } from '../updates/app-update';
import { UpdateBanner } from '../updates/UpdateBanner';
import { UpdateRequiredScreen } from '../updates/UpdateRequiredScreen';
import { AppGate } from './AppGate';
import { NoticeHost } from './top/NoticeHost';
import { OfflineBar } from './top/OfflineBar';
import { TopChrome } from './top/TopChrome';

export function Themed() {
  const { c, scheme } = useTheme();
  const { decision, dismiss } = useAppUpdate();
  const banners = (
    <>
      <OfflineBar />
      {decision.kind === 'available' && (
        <UpdateBanner kind="available" version={decision.version} storeUrl={decision.storeUrl} onDismiss={dismiss} />
      )}
      {decision.kind === 'deferred' && <UpdateBanner kind="deferred" />}
    </>
  );
  return (
    <View role="main" style={{ flex: 1, backgroundColor: c.bg }}>
      <StatusBar barStyle={scheme === 'light' ? 'dark-content' : 'light-content'} />
      {decision.kind === 'required' ? (
        <UpdateRequiredScreen
          minVersion={decision.minVersion}
          storeUrl={decision.storeUrl}
          message={decision.message}
        />
      ) : (
        <NoticeHost>
          <TopChrome banners={banners}>
            <AppGate />
          </TopChrome>
        </NoticeHost>
      )}
    </View>
  );
}
