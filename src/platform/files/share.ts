import { File } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

type SharedFile = {
  uri: string;
  /** The name that a browser saves it under. A phone takes it from the address. */
  name: string;
  mimeType?: string;
  uti?: string;
  /** Stands over the list of apps to choose from. */
  title: string;
};

export const canShare = (): Promise<boolean> => isAvailableAsync();

/** Hands a file to another app of the person's choice. */
export const shareFile = ({ uri, mimeType, uti, title }: SharedFile): Promise<void> =>
  shareAsync(uri, { mimeType, UTI: uti, dialogTitle: title });

/** Shows a file in an app that reads its kind. Where there is none, the person chooses one to hand it to. */
export async function openFile(shared: SharedFile): Promise<void> {
  const { uri, mimeType, title } = shared;
  const file = new File(uri);
  if (await file.canPreview({ mimeType })) await file.preview({ mimeType, title });
  else await shareFile(shared);
}

/** Hands a text to another app of the person's choice. Gives whether it was copied instead, which nothing shows. */
export const shareText = async (text: string): Promise<{ isCopied: boolean }> => {
  await Share.share({ message: text });
  return { isCopied: false };
};
