// node school/main.ts [--port 4300] [--web dist] [--app http://…] [--controls] [--sign-ins FILE]

import { parseArgs } from 'node:util';
import { accounts, type AccountName } from './people/people.ts';
import { startSchool } from './school.ts';
import { placesOf } from './sign-in/sign-in-page.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4300' },
    web: { type: 'string', default: 'dist' },
    /** Where the app is, if not here. */
    app: { type: 'string' },
    controls: { type: 'boolean', default: false },
    'sign-ins': { type: 'string' },
  },
});

// Ended from outside, it still keeps the sign-ins.
process.on('SIGTERM', () => process.exit());

const { origin } = await startSchool({ ...values, signIns: values['sign-ins'], port: Number(values.port) }).catch(
  (error: Error) => {
    console.error(`The demo school could not start: ${error.message}`);
    process.exit(1);
  },
);

const names = Object.keys(accounts) as AccountName[];
const people = names.map((name) => `    ${accounts[name].padEnd(18)}${placesOf(name).join('; ')}`);
console.log(`\n  ${values.app ?? origin}\n\n  Zaloguj się jako:\n${people.join('\n')}\n`);
