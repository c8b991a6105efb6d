import { single, type Question } from './question.ts';

export const szachy: Record<string, Question[]> = {
  koncowki: [
    {
      type: 'DRAWING',
      prompt: 'Narysuj kwadrat, w którym król dogoni piona.',
      view: {},
      correct: {},
      explanation: '',
    },
    single('Pion doszedł do ostatniej linii. Czym się stanie?', ['Królem', 'Czym zechcesz, byle nie królem'], 1, ''),
  ],
};
