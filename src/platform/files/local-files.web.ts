type LocalFiles = typeof import('./local-files');

export const sizeOf: LocalFiles['sizeOf'] = (uri) =>
  fetch(uri)
    .then((response) => response.blob())
    .then(
      ({ size }) => size,
      () => 0,
    );

export const deleteLocalFile: LocalFiles['deleteLocalFile'] = (uri) => {
  if (uri?.startsWith('blob:')) URL.revokeObjectURL(uri);
};
