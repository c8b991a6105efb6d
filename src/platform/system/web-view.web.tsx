import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { PageProps } from './web-view';

type Pages = typeof import('./web-view');

// A frame whose colour scheme differs from its page's is painted white.
const frame = (style: PageProps['style']) =>
  ({
    display: 'block',
    border: 0,
    width: '100%',
    height: '100%',
    colorScheme: 'light',
    ...StyleSheet.flatten(style),
  }) as CSSProperties;

export const BackdropPage: Pages['BackdropPage'] = ({ html, style }) => (
  <iframe
    srcDoc={html}
    sandbox="allow-scripts"
    style={{ ...frame(style), pointerEvents: 'none' }}
    tabIndex={-1}
    aria-hidden
  />
);

// Without scripts nobody can be told of a pressed link, so links open as new pages by themselves.
export const DocumentPage: Pages['DocumentPage'] = ({ html, title, style }) => (
  <iframe
    title={title}
    srcDoc={html.replace('<head>', () => '<head><base target="_blank">')}
    sandbox="allow-popups allow-popups-to-escape-sandbox"
    style={frame(style)}
  />
);
