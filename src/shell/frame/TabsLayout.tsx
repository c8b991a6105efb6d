import { Tabs } from 'expo-router/js-tabs';
import { useEffect, type ComponentProps, type ReactNode } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLearnTabBadge } from '#/learning/homework/queries';
import { useEmojiPanelOpen } from '#/messaging/composer/use-emoji-panel';
import { useUnreadMessages } from '#/messaging/conversations/queries';
import { loadTabCode } from '#/platform/tab-code';
import { BACK_FROM_TAB } from '#/platform/window/back';
import { useReviewBadge } from '#/review/queues/badge';
import { useClosedLessonDrafts } from '#/scheduling/lessons/drafts';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { useCurrentUser } from '#/session/auth';
import { NavBar } from '#/ui';
import { badgeLabel } from '#/ui/page/nav-badge';
import { useTheme, useWindowClass } from '#/ui/theme';
import { viewsOf } from '../role-views';

type BarProps = ComponentProps<typeof NavBar>;

/** Emoji cover a phone's tabs, as the keyboard does. */
function Bar(props: BarProps) {
  const { rail } = useWindowClass();
  const isCovered = useEmojiPanelOpen() && !rail;
  return !isCovered && <NavBar {...props} />;
}
const renderBar = (props: BarProps) => <Bar {...props} />;

/** The bar below the tabs, or the rail beside them, keeps clear of the window's edge, so its pages need not. */
function AboveBar({ children }: { children: ReactNode }) {
  const { rail } = useWindowClass();
  const insets = useSafeAreaInsets();
  return <SafeAreaInsetsContext value={{ ...insets, [rail ? 'left' : 'bottom']: 0 }}>{children}</SafeAreaInsetsContext>;
}
const renderPage = ({ children }: { children: ReactNode }) => <AboveBar>{children}</AboveBar>;

/** A tab without a link has no button, but links and notifications still open it. */
const shownIf = (isShown: boolean) => (isShown ? undefined : null);

export function TabsLayout() {
  const { c } = useTheme();
  const { rail } = useWindowClass();
  const { isStaff, isBilling } = useCurrentUser();
  const isStudent = !isStaff && !isBilling;
  const decisions = useInboxCount(!isBilling).data?.pendingMyActionCount;
  const homework = useLearnTabBadge(isStudent);
  const reviews = useReviewBadge(isStaff);
  const unread = useUnreadMessages().data?.count ?? 0;
  useClosedLessonDrafts();

  useEffect(() => loadTabCode(viewsOf({ isStaff, isBilling }), isStaff ? 'learn' : 'work'), [isStaff, isBilling]);

  return (
    <Tabs
      tabBar={renderBar}
      backBehavior={BACK_FROM_TAB}
      screenLayout={renderPage}
      screenOptions={{
        headerShown: false,
        tabBarPosition: rail ? 'left' : 'bottom',
        sceneStyle: { backgroundColor: c.bg },
      }}
    >
      <Tabs.Screen name="index" options={{ title: 'Dziś', tabBarBadge: decisions || undefined }} />
      <Tabs.Screen name="learn" options={{ title: 'Nauka', tabBarBadge: homework, href: shownIf(isStudent) }} />
      <Tabs.Screen name="lessons" options={{ title: 'Lekcje', href: shownIf(!isBilling) }} />
      <Tabs.Screen name="work" options={{ title: 'Prace', tabBarBadge: badgeLabel(reviews), href: shownIf(isStaff) }} />
      <Tabs.Screen name="messages" options={{ title: 'Wiadomości', tabBarBadge: badgeLabel(unread) }} />
      <Tabs.Screen name="notifications" options={{ href: null }} />
      <Tabs.Screen name="profile" options={{ title: 'Ty' }} />
    </Tabs>
  );
}
