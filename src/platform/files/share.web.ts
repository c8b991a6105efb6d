// A browser saves the file. Opened as a page, one with scripts in it would run with the rights of the app.
type Share = typeof import('./share');

export const canShare: Share['canShare'] = async () => true;

export const shareFile: Share['shareFile'] = async ({ uri, name }) => {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
};

export const openFile: Share['openFile'] = (file) => shareFile(file);

export const shareText: Share['shareText'] = async (text) => {
  const { share } = navigator as Partial<Navigator>;
  if (share) await share.call(navigator, { text });
  else await navigator.clipboard.writeText(text);
  return { isCopied: !share };
};
