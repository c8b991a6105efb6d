// node school/main.ts [--port 4300] [--web dist] [--controls]
import { parseArgs } from 'node:util';
import { accounts } from './people.ts';
import { startSchool } from './school.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4300' },
    web: { type: 'string', default: 'dist' },
    controls: { type: 'boolean', default: false },
  },
});

const { origin } = await startSchool({ ...values, port: Number(values.port) }).catch((error: Error) => {
  console.error(`The demo school could not start: ${error.message}`);
  process.exit(1);
});
console.log(`\n  ${origin}\n\n  Zaloguj się jako: ${Object.values(accounts).join(', ')}.\n`);
