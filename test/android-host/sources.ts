// Where something happened, in the app's own files: its bundle has them all in one.

import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';

/** Rewrites the places in a stack trace. */
export function inSources(trace: string, bundle: string): string {
  if (!trace.includes('app.js:')) return trace;
  const map = new SourceMap(JSON.parse(readFileSync(`${bundle}.map`, 'utf8')));
  const lines = trace.replace(/app\.js:(\d+):(\d+)/g, (place, line, column) => {
    const origin = map.findOrigin(Number(line), Number(column));
    return 'fileName' in origin ? `${origin.fileName.slice(1)}:${origin.lineNumber}` : place;
  });
  // How modules load each other says nothing.
  return lines.replace(/\n.*metro-runtime.*/g, '');
}
