import { spawn, type SpawnOptions } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { connect, createServer, type AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { expect, onTestFinished } from 'vitest';

/** Sends a command of the WebDriver standard, which both browsers take. */
type Send = (command: string, body: object) => Promise<unknown>;

/** With its number in the second place. */
type FirefoxAnswer = [type: 1, command: number, error: { message: string } | null, result: { value: unknown }];

const findProgram = (name: string) =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .map(folder => path.join(folder, name))
    .find(file => existsSync(file));

/** It ends with the test. */
function start(program: string, args: string[], options: SpawnOptions = {}) {
  const running = spawn(program, args, { stdio: 'ignore', ...options });
  const end = once(running, 'exit');
  onTestFinished(async () => {
    running.kill();
    await end;
  });
  return running;
}

/** Firefox takes the commands on a socket, where each message has its length before it. */
async function startFirefox(program: string): Promise<Send> {
  const profile = mkdtempSync(path.join(tmpdir(), 'voxnik-firefox-'));
  onTestFinished(() => rmSync(profile, { recursive: true, force: true, maxRetries: 5 }));
  writeFileSync(path.join(profile, 'user.js'), 'user_pref("marionette.port", 0);');
  // As root, Firefox refuses to start in the home of somebody else, which CI machines like to give it.
  const env = { ...process.env, HOME: profile };
  start(program, ['--headless', '--marionette', '--no-remote', '--profile', profile], { env });
  const portFile = path.join(profile, 'MarionetteActivePort');
  await expect.poll(() => readFileSync(portFile, 'utf8')).toMatch(/^\d+$/);

  const socket = connect(Number(readFileSync(portFile, 'utf8')), '127.0.0.1');
  onTestFinished(() => void socket.destroy());
  const answers = new Map<number, (answer: FirefoxAnswer) => void>();
  let received = Buffer.alloc(0);
  socket.on('data', data => {
    received = Buffer.concat([received, data]);
    for (let start; (start = received.indexOf(':') + 1) > 0;) {
      const end = start + Number(received.subarray(0, start - 1));
      if (received.length < end) return;
      const answer = JSON.parse(received.subarray(start, end).toString());
      received = received.subarray(end);
      answers.get(answer[1])?.(answer);
    }
  });

  const names: Record<string, string> = {
    '': 'NewSession',
    url: 'Navigate',
    'execute/async': 'ExecuteAsyncScript',
    actions: 'PerformActions',
  };
  let commands = 0;
  const send: Send = async (command, body) => {
    const message = JSON.stringify([0, ++commands, `WebDriver:${names[command]}`, body]);
    const answer = new Promise<FirefoxAnswer>(resolve => answers.set(commands, resolve));
    socket.write(`${Buffer.byteLength(message)}:${message}`);
    const [, , error, result] = await answer;
    if (error) throw new Error(error.message);
    return result.value;
  };
  await send('', {});
  return send;
}

async function freePort() {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** WebKit needs a screen, so it gets one that nobody sees. */
async function startWebKit(program: string): Promise<Send> {
  const screen = start('Xvfb', ['-displayfd', '1', '-screen', '0', '1280x900x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const [display] = await once(screen.stdout!, 'data');
  const port = await freePort();
  start(program, [`--port=${port}`], {
    env: { ...process.env, DISPLAY: `:${String(display).trim()}`, LANG: 'en_US.UTF-8' },
  });
  const address = `http://127.0.0.1:${port}`;
  await expect.poll(async () => (await fetch(`${address}/status`)).ok).toBe(true);

  const post = async (path: string, body: object) => {
    const response = await fetch(`${address}/session${path}`, { method: 'POST', body: JSON.stringify(body) });
    const { value } = await response.json();
    if (!response.ok) throw new Error(value.message);
    return value;
  };
  const { sessionId } = await post('', { capabilities: {} });
  return (command, body) => post(`/${sessionId}/${command}`, body);
}

const programs = {
  // Ubuntu's `firefox` may be a mere hint at another package, or unable to see the profile.
  Firefox: [findProgram('firefox-esr'), startFirefox],
  WebKit: [findProgram('Xvfb') && findProgram('WebKitWebDriver'), startWebKit],
} as const;

export type OtherBrowser = keyof typeof programs;

export const isInstalled = (browser: OtherBrowser) => !!programs[browser][0];

/** Runs in the page: the middle of what has this name and would get a click there, once nothing moves. */
async function placeOf(name: string) {
  // Between two frames WebKit calls an animation finished while its element still stands on the way.
  await new Promise(requestAnimationFrame);
  const isMoving = ({ playState, timeline }: Animation) => playState === 'running' && timeline === document.timeline;
  if (document.getAnimations().some(isMoving)) return null;
  for (const each of document.querySelectorAll<HTMLInputElement>('a, button, input, [role=textbox]')) {
    const names = [each.ariaLabel, each.textContent, ...Array.from(each.labels ?? [], label => label.textContent)];
    if (!names.some(each => each?.trim() === name)) continue;
    const { x, y, width, height } = each.getBoundingClientRect();
    const middle = { x: Math.round(x + width / 2), y: Math.round(y + height / 2) };
    if (each.contains(document.elementFromPoint(middle.x, middle.y))) return middle;
  }
  return null;
}

const specialKeys: Record<string, string> = { Enter: '\uE007', Shift: '\uE008', Control: '\uE009' };

/** A window of a browser that Playwright cannot drive as Debian ships it. What it looks for is waited for. */
export async function openOtherBrowser(browser: OtherBrowser) {
  const [program, start] = programs[browser];
  const send = await start(program!);

  /** Runs a function in the page, which sees nothing but its arguments. */
  async function run<Args extends unknown[], Result>(work: (...args: Args) => Result, ...args: Args) {
    const script = `
      const done = [...arguments].pop();
      new Promise(resolve => resolve((${work})(...arguments)))
        .then(result => done({ result }), error => done({ error: String(error) }));`;
    const answer = await send('execute/async', { script, args });
    const { result, error } = answer as { result: Awaited<Result>; error?: string };
    if (error) throw new Error(error);
    return result;
  }

  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') console.log(await run(() => `${location.href}\n${document.body.innerText}`));
  });

  async function press(name: string) {
    let place: Awaited<ReturnType<typeof placeOf>> = null;
    await expect.poll(async () => (place = await run(placeOf, name)), { message: name }).not.toBeNull();
    const actions = [
      { type: 'pointerMove', ...place! },
      { type: 'pointerDown', button: 0 },
      { type: 'pointerUp', button: 0 },
    ];
    await send('actions', { actions: [{ type: 'pointer', id: 'mouse', actions }] });
  }

  const pressKeys = (...steps: string[][]) => {
    const actions = steps.flatMap(names => {
      const values = names.map(name => specialKeys[name] ?? name);
      return [
        ...values.map(value => ({ type: 'keyDown', value })),
        ...values.toReversed().map(value => ({ type: 'keyUp', value })),
      ];
    });
    return send('actions', { actions: [{ type: 'key', id: 'keyboard', actions }] });
  };
  /** Presses them together. */
  const keys = (...names: string[]) => pressKeys(names);
  const type = (text: string) => pressKeys(...Array.from(text, letter => [letter === '\n' ? 'Enter' : letter]));

  return {
    run,
    press,
    keys,
    type,
    goTo: (url: string) => send('url', { url }),
    /** The command for it would pass by the service worker in Firefox, which the browser's own button does not. */
    reload: async () => send('url', { url: await run(() => location.href) }),

    /** Fills in a form by its labels and sends it with Enter. */
    async send(values: Record<string, string>) {
      for (const [label, value] of Object.entries(values)) {
        await press(label);
        await keys('Control', 'a');
        await type(value);
      }
      await keys('Enter');
    },

    sees: (text: string) => expect.poll(() => run(() => document.body.innerText)).toContain(text),
  };
}
