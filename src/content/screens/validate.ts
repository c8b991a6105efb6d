// Checks the body of a fragment like the tools that authors use. Values of the wrong type count as missing.

import {
  LIMITS,
  type CodeScreen,
  type DiagramScreen,
  type FragmentBody,
  type FragmentScreen,
  type ScreenAnchor,
  type TraceScreen,
} from './types';

type IssueCode =
  | 'required'
  | 'too_many'
  | 'too_long'
  | 'duplicate_id'
  | 'out_of_range'
  | 'unknown_reference'
  | 'ambiguous_anchor';

/** "screens/1/nodes/4/row" is the row of the fifth node on the second screen. */
type ValidationIssue = { path: string; code: IssueCode };

export const countLines = (text: string) => (text === '' ? 0 : text.split('\n').length);

const issue = (fails: boolean, path: string, code: IssueCode): ValidationIssue[] => (fails ? [{ path, code }] : []);
const listOf = <T extends object | number>(value: readonly T[] | undefined): T[] =>
  Array.isArray(value) ? value.map((entry) => entry ?? {}) : [];
const isBlank = (value: unknown) => typeof value !== 'string' || value.trim() === '';
const linesOf = (code: unknown) => (typeof code === 'string' ? countLines(code) : 0);

const tooLong = (value: unknown, max: number, path: string) =>
  issue(typeof value === 'string' && value.length > max, path, 'too_long');
const needsText = (value: unknown, max: number, path: string) =>
  isBlank(value) ? issue(true, path, 'required') : tooLong(value, max, path);
const outOfRange = (value: unknown, min: number, max: number, path: string) =>
  issue(!(Number.isInteger(value) && Number(value) >= min && Number(value) <= max), path, 'out_of_range');
const unknownLines = (lines: readonly number[] | undefined, code: unknown, path: string) =>
  listOf(lines).flatMap((line, index) => outOfRange(line, LIMITS.lineMin, linesOf(code), `${path}/${index}`));

const codeIssues = ({ code, highlightLines, body }: CodeScreen, path: string) => [
  ...needsText(code, LIMITS.codeMax, `${path}/code`),
  ...unknownLines(highlightLines, code, `${path}/highlightLines`),
  ...tooLong(body, LIMITS.markdownMax, `${path}/body`),
];

function diagramIssues({ nodes, edges, body }: DiagramScreen, path: string): ValidationIssue[] {
  const ids = new Set<string>();
  const { gridMin, gridMax } = LIMITS;
  return [
    ...issue(listOf(nodes).length > LIMITS.diagramNodesMax, `${path}/nodes`, 'too_many'),
    ...issue(listOf(edges).length > LIMITS.diagramEdgesMax, `${path}/edges`, 'too_many'),
    ...tooLong(body, LIMITS.markdownMax, `${path}/body`),
    ...listOf(nodes).flatMap(({ id, label, row, col }, index) => {
      const at = `${path}/nodes/${index}`;
      const isTaken = ids.has(id);
      ids.add(id);
      return [
        ...needsText(label, LIMITS.nodeLabelMax, `${at}/label`),
        ...outOfRange(row, gridMin, gridMax, `${at}/row`),
        ...outOfRange(col, gridMin, gridMax, `${at}/col`),
        ...issue(isTaken, `${at}/id`, 'duplicate_id'),
      ];
    }),
    ...listOf(edges).flatMap(({ from, to, label }, index) => [
      ...issue(!ids.has(from), `${path}/edges/${index}/from`, 'unknown_reference'),
      ...issue(!ids.has(to), `${path}/edges/${index}/to`, 'unknown_reference'),
      ...tooLong(label, LIMITS.edgeLabelMax, `${path}/edges/${index}/label`),
    ]),
  ];
}

const traceIssues = ({ steps, code }: TraceScreen, path: string) => [
  ...issue(listOf(steps).length === 0, `${path}/steps`, 'required'),
  ...issue(listOf(steps).length > LIMITS.traceStepsMax, `${path}/steps`, 'too_many'),
  ...tooLong(code, LIMITS.codeMax, `${path}/code`),
  ...listOf(steps).flatMap(({ note, lines }, index) => [
    ...tooLong(note, LIMITS.traceNoteMax, `${path}/steps/${index}/note`),
    ...unknownLines(lines, code, `${path}/steps/${index}/lines`),
  ]),
];

function contentIssues(screen: FragmentScreen, path: string): ValidationIssue[] {
  switch (screen.type) {
    case 'TEXT':
      return needsText(screen.markdown, LIMITS.markdownMax, `${path}/markdown`);
    case 'CODE':
      return codeIssues(screen, path);
    case 'DIAGRAM':
      return diagramIssues(screen, path);
    case 'TRACE':
      return traceIssues(screen, path);
    case 'MEDIA':
    default:
      return [
        ...issue(isBlank(screen.assetId), `${path}/assetId`, 'required'),
        ...issue(screen.kind === undefined, `${path}/kind`, 'required'),
        ...issue(isBlank(screen.alt), `${path}/alt`, 'required'),
      ];
  }
}

function anchorIssues({ line, step, nodeId }: ScreenAnchor, target: FragmentScreen | undefined, path: string) {
  if (!target) return issue(true, `${path}/screenId`, 'unknown_reference');
  if ([line, step, nodeId].filter((place) => place !== undefined).length > 1)
    return issue(true, path, 'ambiguous_anchor');
  const lines = target.type === 'CODE' || target.type === 'TRACE' ? linesOf(target.code) : 0;
  const steps = target.type === 'TRACE' ? listOf(target.steps).length : 0;
  const nodes = target.type === 'DIAGRAM' ? listOf(target.nodes) : [];
  return [
    ...(line === undefined ? [] : outOfRange(line, LIMITS.lineMin, lines, `${path}/line`)),
    ...(step === undefined ? [] : outOfRange(step, LIMITS.stepMin, steps - 1, `${path}/step`)),
    ...issue(nodeId !== undefined && !nodes.some(({ id }) => id === nodeId), `${path}/nodeId`, 'unknown_reference'),
  ];
}

/**
 * Everything that is wrong with a body: first its screens, then its anchors. Only authors and the demo school's tests
 * need this; the app itself draws whatever it can.
 */
export function validateFragmentBody(body: FragmentBody): ValidationIssue[] {
  const screens = listOf(body.screens);
  const byId = new Map<string, FragmentScreen>();
  const anchorIds = new Set<string>();
  return [
    ...issue(screens.length < LIMITS.screensMin, 'screens', 'required'),
    ...issue(screens.length > LIMITS.screensMax, 'screens', 'too_many'),
    ...screens.flatMap((screen, index) => {
      const isTaken = byId.has(screen.id);
      if (!isTaken) byId.set(screen.id, screen);
      return [...issue(isTaken, `screens/${index}/id`, 'duplicate_id'), ...contentIssues(screen, `screens/${index}`)];
    }),
    ...screens.flatMap(({ anchors }, index) =>
      listOf(anchors).flatMap((anchor, a) => {
        const path = `screens/${index}/anchors/${a}`;
        const isTaken = anchorIds.has(anchor.id);
        anchorIds.add(anchor.id);
        return [
          ...issue(isTaken, `${path}/id`, 'duplicate_id'),
          ...anchorIssues(anchor, byId.get(anchor.screenId), path),
        ];
      }),
    ),
  ];
}
