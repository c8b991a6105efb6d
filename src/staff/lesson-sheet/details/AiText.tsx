import type { AiArtifact } from '#/courses/artifacts/types';
import { AiLabel, Card, MarkdownLite } from '#/ui';
import { artifactAiLabel } from '#/ui/marks/ai-label';

/** What AI wrote for a teacher, marked as such. */
export const AiText = ({ artifact }: { artifact: AiArtifact }) => (
  <Card kind="panel" style={{ gap: 6 }}>
    <AiLabel label={artifactAiLabel(artifact)} />
    <MarkdownLite compact text={artifact.content} />
  </Card>
);
