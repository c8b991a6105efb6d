import { plural as withCount, pluralForm as plural } from '../ui/dates';

export { plural, withCount };

export const daysLabel = (n: number) => withCount(n, 'dzień', 'dni', 'dni');
export const questionsLabel = (n: number) => withCount(n, 'pytanie', 'pytania', 'pytań');
export const lessonsLabel = (n: number) => withCount(n, 'lekcja', 'lekcje', 'lekcji');
export const completedOfLabel = (done: number, total: number) => `${done} z ${total} zaliczonych`;
