import { connect, createServer, type AddressInfo, type Socket } from 'node:net';

/**
 * A port that passes everything on to the server, until it is shut. A browser's own offline switch reaches neither
 * shared workers nor sockets that are already open.
 */
export async function openGate(serverPort: number) {
  const sockets = new Set<Socket>();
  let isOpen = true;
  /** While answers are held: what is still to be done to the device's sockets, in order. */
  let held: (() => void)[] | undefined;
  const answer = (step: () => void) => (held ? held.push(step) : step());

  const gate = createServer(device => {
    if (!isOpen) return void device.resetAndDestroy();
    const server = connect(serverPort, '127.0.0.1');
    for (const [from, to] of [
      [device, server],
      [server, device],
    ] as const) {
      sockets.add(from.setNoDelay());
      from.on('error', () => to.destroy());
      from.on('close', () => sockets.delete(from));
    }
    device.pipe(server);
    server.on('data', data => answer(() => device.write(data)));
    server.on('end', () => answer(() => device.end()));
  });
  await new Promise<void>(resolve => gate.listen(0, '127.0.0.1', resolve));

  function setOpen(open: boolean) {
    isOpen = open;
    if (!open) for (const socket of sockets) socket.destroy();
  }

  return {
    url: `http://127.0.0.1:${(gate.address() as AddressInfo).port}`,
    setOpen,
    /**
     * The slowest of connections: requests arrive, and nothing comes back until the returned function is called. After
     * 7.5 seconds a probe may fail and end the sending, so what must arrive is done first.
     */
    holdAnswers(): () => void {
      const steps = (held = []) as (() => void)[];
      return () => {
        held = undefined;
        for (const step of steps) step();
      };
    },
    close() {
      setOpen(false);
      gate.close();
    },
  };
}
