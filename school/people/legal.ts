import type { PendingLegalDocument } from '#/session/user.ts';
import { emit, onReset, Problem, routes } from '../base/index.ts';
import { user, type User } from './people.ts';
import { pogaduchy } from './schools.ts';

type Document = PendingLegalDocument & { title: string; draft: boolean; contentHtml: string };

const documents: Document[] = [
  {
    kind: 'terms',
    version: '3.1',
    scope: 'SCHOOL',
    versionId: 'terms-3.1',
    title: 'Regulamin dla szkół',
    draft: false,
    contentHtml: `
      <p>Szkoła prowadzi zajęcia, a pelvan pilnuje, żeby wszyscy wiedzieli, gdzie i kiedy się odbywają.</p>
      <h2>1. Co obiecujemy</h2>
      <ul><li>Terminy nie znikają same z kalendarza.</li><li>Dane uczniów należą do szkoły, nie do nas.</li></ul>
      <h2>2. Opłaty</h2>
      <table>
        <tr><th>Plan</th><th>Uczniowie</th><th>Miesięcznie</th></tr>
        <tr><td>Kameralny</td><td>do 20</td><td>49 zł</td></tr>
        <tr><td>Pełna klasa</td><td>do 200</td><td>199 zł</td></tr>
      </table>
      <p>Całość, razem z poprzednimi wersjami: <a href="https://pelvan.example/regulamin">pelvan.example/regulamin</a>.</p>`,
  },
  {
    kind: 'marketing',
    version: '1.0',
    scope: 'PERSONAL',
    versionId: 'marketing-1.0',
    title: 'Zgoda na wiadomości o nowościach',
    draft: true,
    contentHtml: `
      <p>Raz w miesiącu napiszemy, co nowego w aplikacji. Żadnych gwiazdek ani drobnego druku.</p>
      <p>Zgodę można wycofać, pisząc na <a href="mailto:zgody@pelvan.example">zgody@pelvan.example</a>.</p>`,
  },
];

// Version ids that a user has yet to accept.
const pending = new Map<string, string[]>();
onReset(() => {
  pending.clear();
  pending.set(
    user('celina', pogaduchy).id,
    documents.map(({ versionId }) => versionId),
  );
});

export const pendingDocuments = (me: User): PendingLegalDocument[] =>
  documents
    .filter(({ versionId }) => pending.get(me.id)?.includes(versionId))
    .map(({ kind, version, scope, versionId }) => ({ kind, version, scope, versionId }));

function accept(me: User, scope: PendingLegalDocument['scope'], versionIds: string[]) {
  const fitting = documents.filter((one) => one.scope === scope).map(({ versionId }) => versionId);
  if (versionIds.some((one) => !fitting.includes(one))) throw new Problem(400, 'unknown_legal_version');
  pending.set(me.id, pending.get(me.id)?.filter((one) => !versionIds.includes(one)) ?? []);
  emit(`user:${me.id}`, 'tenant_status');
}

export const legalRoutes = routes()
  .get('/public/legal/:kind/:version', (c) => {
    const { kind, version } = c.req.param();
    const document = documents.find((one) => one.kind === kind && one.version === version);
    if (!document) throw new Problem(404, 'not_found');
    return c.json(document);
  })

  .post('/tenant/legal/accept', async (c) => {
    accept(c.var.me, 'SCHOOL', (await c.req.json<{ versionIds: string[] }>()).versionIds);
    return c.body(null, 204);
  })

  .post('/me/legal-consents', async (c) => {
    accept(c.var.me, 'PERSONAL', (await c.req.json<{ versionIds: string[] }>()).versionIds);
    return c.body(null, 204);
  });
