// The kit's one entry. The theme has its own (./theme), and so have the rules for AI marks (./ai-label).
export { Button } from './Button';
export { Icon, type GlyphName } from './Icon';
export { IconButton } from './IconButton';
export { Text } from './Text';
