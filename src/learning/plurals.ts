import { plural } from '#/ui/dates';

export const daysLabel = (n: number) => plural(n, 'dzień', 'dni', 'dni');
export const questionsLabel = (n: number) => plural(n, 'pytanie', 'pytania', 'pytań');
export const lessonsLabel = (n: number) => plural(n, 'lekcja', 'lekcje', 'lekcji');
export const completedOfLabel = (done: number, total: number) => `${done} z ${total} zaliczonych`;
