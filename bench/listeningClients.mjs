// The connected clients of the server's load figures. They read their pushes in a process of their own, as real ones do
// on their own machines: beside the stopwatch, fifty of them would delay its readings.
import { io } from 'socket.io-client';

const { address, clients, event, join } = JSON.parse(process.argv[2]);
const received = Array.from({ length: clients }, () => 0);
for (const index of received.keys()) {
  const socket = io(address, { transports: ['websocket'], forceNew: true }).on(event, () => received[index]++);
  await socket.emitWithAck(event, join);
}
process.on('message', () => process.send(received));
process.send(received);
