import { existsSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { runAdminCommand } from './admin/adminCommands';
import { learnLanguages } from './core/speech';
import { createServer, openContext } from './createServer';
import { addressOfSite } from './http/sites';
import { outboxOf } from './mail/sendMail';
import { readSettings } from './settings';

/** `npm run admin` opens the database itself where no server runs. */
const isCommand = process.argv[2] === 'admin';

try {
  const settings = readSettings(process.env);
  await learnLanguages();
  if (isCommand) {
    if (!existsSync(settings.databaseFile))
      throw new Error(`There is no server's data in ${settings.dataDir}. Name its folder in DATA_DIR.`);
    const context = openContext(settings);
    process.once('exit', () => context.db.close());
    console.log(runAdminCommand(context, process.argv.slice(3)));
    process.exit();
  }
  const server = await createServer(settings);
  const wantsSample = process.argv.includes('--sample') || process.env.SAMPLE === 'true';
  const signIns = wantsSample && (await (await import('./sample/addSampleData')).addSampleData(server.context));
  const port = await server.listen();
  if (!process.env.PUBLIC_URL) settings.publicUrl = `http://localhost:${port}`;

  console.log(`Voxnik is running at ${settings.publicUrl}`);
  const at = (site: 'base' | 'public', name: string) =>
    addressOfSite(settings, site) ?? `no address until ${name} is set`;
  console.log(`The general app: ${at('base', 'GENERAL_APP_URL')}`);
  console.log(`Published lists: ${at('public', 'PUBLISHED_LISTS_URL')}`);
  const outer = Object.values(networkInterfaces())
    .flat()
    .find(each => each?.family === 'IPv4' && !each.internal);
  if (outer && settings.host === '0.0.0.0' && !process.env.PUBLIC_URL)
    console.log(`Other machines write ${outer.address} in place of localhost`);
  console.log(`Its data lies in ${settings.dataDir}`);
  if (!settings.smtpUrl) console.log(`No SMTP_URL is set, so mails are written to ${outboxOf(settings)}`);
  if (signIns && !signIns.length) console.log('The sample data is there already, with the passwords shown back then.');
  for (const { address, password } of signIns || []) console.log(`Sign in as ${address} with the password ${password}`);

  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => server.stop().then(() => process.exit(0)));
} catch (error) {
  const message = error instanceof Error ? error.message : error;
  console.error(isCommand ? message : `Voxnik could not start: ${message}`);
  process.exit(1);
}
