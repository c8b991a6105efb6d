// A link of the browser's own: the keyboard reaches it, and its address can be copied.
export const textLink: typeof import('./text-link').textLink = (url, open) => {
  const link = { role: 'link', href: url } as const;
  return {
    ...link,
    onPress: (event) => {
      event.preventDefault();
      open();
    },
  };
};
