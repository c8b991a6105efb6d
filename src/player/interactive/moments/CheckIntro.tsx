import { HeroStage } from '#/content/illustrations/HeroStage';
import { Rise } from '#/ui';
import { space } from '#/ui/theme';
import { checkIntroText } from '../copy/welcome';
import { Lead, Title } from './parts';

/** Before the final questions. */
export const CheckIntro = ({ count }: { count: number }) => (
  <Rise style={{ flexGrow: 1, justifyContent: 'center', gap: space.lg }}>
    <HeroStage name="exam" size={132} />
    <Title>Sprawdź, co zapamiętałeś</Title>
    <Lead>{checkIntroText(count)}</Lead>
  </Rise>
);
