// The floor of the server's load figures: one route that puts a row on the disk.
import path from 'node:path';
import Fastify from 'fastify';
import Sqlite from 'libsql';

const db = new Sqlite(path.join(process.env.DATA_DIR, 'bare.db'));
db.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL');
db.exec('CREATE TABLE rows (body TEXT)');
const insert = db.prepare('INSERT INTO rows VALUES (?)');

const app = Fastify();
app.all('/*', async request => ({ id: insert.run([JSON.stringify(request.body)]).lastInsertRowid }));
console.log(await app.listen({ host: '127.0.0.1', port: 0 }));
