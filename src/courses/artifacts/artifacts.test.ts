import { expect, test } from 'vitest';
import { toAiArtifact, type SentArtifact } from './api';
import { pickStudentSummary, plainLead } from './rules';

const sent = (fields: Partial<SentArtifact> = {}): SentArtifact => ({
  artifactId: 's',
  type: 'STUDENT_SUMMARY',
  title: '',
  content: '',
  status: 'PUBLISHED',
  createdAt: '2025-03-01',
  provenance: { aiLabel: 'AI_GENERATED', generatedAt: '2025-03-01' },
  ...fields,
});

test.each([
  ['PENDING_REVIEW', 'APPROVED', 'DRAFTED', 'PENDING_REVIEW'],
  ['REJECTED', null, 'DRAFTED', 'REJECTED'],
  ['GENERATING', null, 'DRAFTED', 'AI_DRAFT'],
  ['PUBLISHED', 'EDITED_APPROVED', 'PUBLISHED', 'EDITED_APPROVED'],
  ['PUBLISHED', 'APPROVED', 'PUBLISHED', 'APPROVED'],
  ['PUBLISHED', undefined, 'PUBLISHED', 'PUBLISHED'],
])('a text that is %s with the decision %s is %s, %s', (status, reviewDecision, shown, reviewStatus) => {
  expect(toAiArtifact(sent({ status, reviewDecision }))).toMatchObject({ status: shown, reviewStatus, sourceId: '' });
});

test('of a class, the newest published summary counts, with its own digest', () => {
  const artifacts = [
    sent({ artifactId: 'older' }),
    sent({ artifactId: 'newest', publishedAt: '2025-03-04' }),
    sent({ artifactId: 'draft', publishedAt: '2025-03-09', status: 'PENDING_REVIEW' }),
    sent({ artifactId: 'digest of older', type: 'STUDENT_DIGEST', parentId: 'older' }),
    sent({ artifactId: 'digest', type: 'STUDENT_DIGEST', parentId: 'newest' }),
  ].map(toAiArtifact);
  expect(pickStudentSummary(artifacts)).toMatchObject({ summary: { id: 'newest' }, digest: { id: 'digest' } });
  expect(pickStudentSummary(artifacts.slice(2))).toEqual({ summary: undefined, digest: undefined });
});

test('a lead loses its marks, but not what only looks like one', () => {
  expect(plainLead('## Pętle\n\nUżyj **for** albo `while`, nie 2 ** 3.')).toBe(
    'Pętle Użyj for albo while, nie 2 ** 3.',
  );
});
