// npm run phone [-- calendar]: what people do in the Android app as it is now, or what some files have of it.
import { install, preparePhoneTests, start } from './tools.mjs';

await install();
await preparePhoneTests();
const options = ['test', '--config', 'test/android-host', ...process.argv.slice(2)];
start('playwright', options).on('exit', (code) => process.exit(code ?? 1));
