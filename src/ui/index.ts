// The kit's one entry. The theme has its own (./theme), and so have the rules for AI marks (./ai-label).
export { AiLabel } from './AiLabel';
export { Avatar } from './Avatar';
export { Banner, type BannerAction } from './Banner';
export { Button } from './Button';
export { Card } from './Card';
export { Chip, type ChipTone } from './Chip';
export { DateBlock } from './DateBlock';
export { Icon, type GlyphName } from './Icon';
export { IconButton } from './IconButton';
export { ListRow } from './ListRow';
export { Logo, LogoMark } from './Logo';
export { NavBar } from './NavBar';
export { Screen } from './Screen';
export { SearchField } from './SearchField';
export { Text, type TextTone } from './Text';
