import { useEffect, useState } from 'react';
import { emojiData, loadEmojiData } from '../dataset';
import { emojiRecents } from '../recents';

/** The emoji, once they are there, and those used before the panel opened: they keep their places while it is open. */
export function usePanelData() {
  const [records, setRecords] = useState(emojiData);
  const [recents, setRecents] = useState(emojiRecents.list);
  const [hasFailed, setFailed] = useState(false);

  const load = () => {
    setFailed(false);
    loadEmojiData().then(setRecords, () => setFailed(true));
  };
  useEffect(() => {
    loadEmojiData().then(setRecords, () => setFailed(true));
    void emojiRecents.load().then(setRecents);
  }, []);

  return { records, recents, hasFailed, retry: load };
}
