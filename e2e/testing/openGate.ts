import { connect, createServer, type AddressInfo, type Socket } from 'node:net';

/**
 * A port that passes everything on to the server, until it is shut. A browser's own offline switch reaches neither
 * shared workers nor sockets that are already open.
 */
export async function openGate(serverPort: number) {
  const sockets = new Set<Socket>();
  let isOpen = true;

  const gate = createServer(device => {
    if (!isOpen) return void device.resetAndDestroy();
    const server = connect(serverPort, '127.0.0.1');
    for (const [from, to] of [
      [device, server],
      [server, device],
    ] as const) {
      sockets.add(from);
      from.setNoDelay().pipe(to);
      from.on('error', () => to.destroy());
      from.on('close', () => sockets.delete(from));
    }
  });
  await new Promise<void>(resolve => gate.listen(0, '127.0.0.1', resolve));

  function setOpen(open: boolean) {
    isOpen = open;
    if (!open) for (const socket of sockets) socket.destroy();
  }

  return {
    url: `http://127.0.0.1:${(gate.address() as AddressInfo).port}`,
    setOpen,
    close() {
      setOpen(false);
      gate.close();
    },
  };
}
