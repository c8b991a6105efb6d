// Files of the device wherever they lie, by their address: picked, recorded, prepared.

import { File } from 'expo-file-system';

/** In bytes; 0 for a file that can't be read. */
export async function sizeOf(uri: string): Promise<number> {
  try {
    return new File(uri).size;
  } catch {
    return 0;
  }
}

/** Never fails. */
export function deleteLocalFile(uri: string | null | undefined): void {
  if (!uri) return;
  try {
    const file = new File(uri);
    if (file.exists) file.delete();
  } catch {
    // It lies where the system cleans up by itself.
  }
}
