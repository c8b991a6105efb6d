import type { Palette } from '#/ui/theme';

/** The text of a document as a page of its own, in the colours of the app. */
export const legalPage = (contentHtml: string, c: Palette) => `<!doctype html>
<html lang="pl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  body { margin: 0; color: ${c.text}; background: transparent; font: 15px/1.5 system-ui, sans-serif; overflow-wrap: anywhere }
  h1, h2, h3, h4 { color: ${c.textHi}; font-size: 15px; line-height: 1.25 }
  h1 { font-size: 20px }
  h2 { font-size: 17px }
  a { color: ${c.accentFg} }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 6px; border: 1px solid ${c.border}; text-align: left; font-size: 13px }
</style>
</head>
<body>${contentHtml}</body>
</html>`;
