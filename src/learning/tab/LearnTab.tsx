import { useCurrentUser } from '#/session/auth';
import { StaffLearnNotice } from '../StaffLearnNotice';
import { LearnScreen } from './LearnScreen';

export const LearnTab = () => (useCurrentUser().isStaff ? <StaffLearnNotice /> : <LearnScreen />);
