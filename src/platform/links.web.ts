type Links = typeof import('./links');

const open = async (url: string) => {
  // A page that is opened without a way back to this one gives nothing to tell success by.
  window.open(url, '_blank', 'noopener');
  return true;
};

export const openWebPage: Links['openWebPage'] = open;
export const openLink: Links['openLink'] = open;
export const openAppSettings: Links['openAppSettings'] = null;
// A browser opens a link by loading the page anew.
export const onIncomingLink: Links['onIncomingLink'] = () => () => {};
export const takeNewestLink: Links['takeNewestLink'] = () => null;
export const startingLink: Links['startingLink'] = () => null;
