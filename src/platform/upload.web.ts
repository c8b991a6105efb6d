// A browser reports the progress of what it sends only here.
type Upload = typeof import('./upload');

export const stageForUpload: Upload['stageForUpload'] = async (file) => ({ ...file, discard: () => {} });

export const sendFile: Upload['sendFile'] = async (file, upload) => {
  const { url, method, headers, fieldName, parameters = {}, onProgress, signal } = upload;
  const content = await (await fetch(file.uri, { signal })).blob();
  const form = new FormData();
  for (const [name, value] of Object.entries(parameters)) form.append(name, value);
  form.append(fieldName, new Blob([content], { type: file.mimeType }), file.name);

  return new Promise((done, fail) => {
    const request = new XMLHttpRequest();
    const abort = () => request.abort();
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    if (onProgress) request.upload.addEventListener('progress', ({ loaded, total }) => onProgress(loaded, total));
    request.addEventListener('load', () => done({ status: request.status, body: request.responseText }));
    request.addEventListener('error', () => fail(new TypeError('Network request failed')));
    request.addEventListener('abort', () => fail(new DOMException('The upload was cancelled.', 'AbortError')));
    request.addEventListener('loadend', () => signal?.removeEventListener('abort', abort));
    signal?.addEventListener('abort', abort);
    request.send(form);
  });
};
