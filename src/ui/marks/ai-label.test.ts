import { expect, test } from 'vitest';
import { artifactAiLabel, assignmentAiLabel, contentAiLabel, practiceItemAiLabel } from './ai-label';

const GENERATED = 'AI_GENERATED';
const REVIEWED = 'AI_ASSISTED_REVIEWED';

test('marks every brief and summary, also with a label this app does not know yet', () => {
  expect(artifactAiLabel({ aiLabel: REVIEWED })).toBe(REVIEWED);
  expect(artifactAiLabel({ aiLabel: 'AI_SOMETHING_NEW' })).toBe(GENERATED);
  expect(artifactAiLabel({ aiLabel: null })).toBe(GENERATED);
  expect(artifactAiLabel({})).toBe(GENERATED);
  expect(artifactAiLabel(null)).toBeNull();
});

test.each([
  ['content', contentAiLabel, { origin: 'AI' }, { origin: 'TEACHER' }],
  ['a practice question', practiceItemAiLabel, { fromStudentLesson: true }, { fromStudentLesson: false }],
  ['an outlined assignment', assignmentAiLabel, { source: 'AI_OUTLINE' }, { source: null }],
  ['a generated assignment', assignmentAiLabel, { source: 'AI_TASKS' }, {}],
])("marks %s as the server says, and by its origin only where the server doesn't", (_, rule, byAi, byPeople) => {
  expect(rule(byAi)).toBe(GENERATED);
  expect(rule({ ...byAi, aiLabel: undefined })).toBe(GENERATED);
  expect(rule({ ...byAi, aiLabel: null })).toBeNull();
  expect(rule({ ...byAi, aiLabel: 'AI_SOMETHING_NEW' })).toBeNull();
  expect(rule({ ...byPeople, aiLabel: REVIEWED })).toBe(REVIEWED);
  expect(rule(byPeople)).toBeNull();
  expect(rule(undefined)).toBeNull();
});
