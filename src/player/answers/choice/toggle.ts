import { toggled } from '#/ui/toggled';

export const toggleOption = (ids: readonly string[] | undefined, id: string) => toggled(ids ?? [], id);
