/** The count on the learn tab: open homework of all courses. None is counted yet. */
export const useLearnTabBadge = (_enabled: boolean): number | '99+' | undefined => undefined;
