import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ROOT } from '#/api/keys';
import { openWebLink } from '#/content/web-link';
import { fetchContentAsset } from '#/courses/curriculum/api';
import type { ContentAsset } from '#/courses/curriculum/types';
import { openAttachment } from '#/files/open/open-attachment';
import { learnNoteHref } from '#/learning/links';
import { showNotice } from '#/ui/notices';
import { downloadName } from './download-name';
import type { MaterialRow } from './rules';

/** Opens a lesson's materials, one file at a time. */
export function useMaterials(lessonId: string, courseId: string | null | undefined) {
  const router = useRouter();
  const client = useQueryClient();
  const [openingId, setOpeningId] = useState<string | null>(null);

  /** The file's own name. Without a connection the stored copy opens all the same. */
  const assetOf = (course: string, assetId: string): Promise<ContentAsset | null> =>
    client
      .fetchQuery({
        queryKey: [ROOT.contentAssets, course, assetId],
        queryFn: () => fetchContentAsset(course, assetId),
        staleTime: Infinity,
        networkMode: 'always',
      })
      .catch(() => null);

  const open = async ({ id, title, open: target }: MaterialRow) => {
    const fail = (body: string) => showNotice({ title, body, tone: 'error' });
    if (target.kind === 'note') router.navigate(learnNoteHref(id, lessonId, courseId));
    if (target.kind === 'url' && !(await openWebLink(target.url))) fail('Nie udało się otworzyć linku.');
    if (target.kind !== 'file' || openingId !== null) return;
    setOpeningId(id);
    try {
      const asset = await assetOf(target.courseId, target.assetId);
      await openAttachment({
        attachmentId: target.cacheId,
        url: target.path,
        ...downloadName({ title, fileName: asset?.fileName, mimeType: asset?.contentType }),
      });
    } catch {
      fail('Nie udało się pobrać pliku. Spróbuj ponownie.');
    } finally {
      setOpeningId(null);
    }
  };

  return { open, openingId };
}
