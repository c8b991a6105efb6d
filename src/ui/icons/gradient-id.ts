import { useId } from 'react';

/** Ids of gradients are shared by the whole page, so each drawing needs its own. */
export const useGradientId = (name: string) => `${name}-${useId().replace(/[^A-Za-z0-9]/g, '')}`;
