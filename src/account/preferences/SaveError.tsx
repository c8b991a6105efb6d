import { ErrorText } from '#/ui';

/** Stands by the control whose change was not saved. */
export const SaveError = () => <ErrorText live>Nie udało się zapisać zmiany.</ErrorText>;
