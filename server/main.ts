import { createServer } from './createServer';
import { outboxOf } from './mail/sendMail';
import { readSettings } from './settings';

try {
  const settings = readSettings(process.env);
  const server = await createServer(settings);
  const wantsSample = process.argv.includes('--sample') || process.env.SAMPLE === 'true';
  const signIns = wantsSample && (await (await import('./sample/addSampleData')).addSampleData(server.context));
  const port = await server.listen();
  if (!process.env.PUBLIC_URL) settings.publicUrl = `http://localhost:${port}`;

  console.log(`Voxnik is running at ${settings.publicUrl}`);
  console.log(`Its data lies in ${settings.dataDir}`);
  if (!settings.smtpUrl) console.log(`No SMTP_URL is set, so mails are written to ${outboxOf(settings)}`);
  if (signIns && !signIns.length) console.log('The sample data is there already, with the passwords shown back then.');
  for (const { address, password } of signIns || []) console.log(`Sign in as ${address} with the password ${password}`);

  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => server.stop().then(() => process.exit(0)));
} catch (error) {
  console.error(`Voxnik could not start: ${error instanceof Error ? error.message : error}`);
  process.exit(1);
}
