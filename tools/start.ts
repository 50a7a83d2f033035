/** Runs the game with its local server. PORT and HOST choose where, STORE the folder of its world. */
import { resolve } from "node:path";
import { DiskStore } from "../server/store/DiskStore";
import { StoreError } from "../server/store/Store";
import { serve } from "./serve";

const DEFAULT_PORT = 8080;
const DEFAULT_STORE = "saves";

const folder = resolve(process.env.STORE || DEFAULT_STORE);
try {
  const store = new DiskStore(folder);
  const { address, development, game } = await serve({
    port: Number(process.env.PORT ?? DEFAULT_PORT),
    address: process.env.HOST || undefined,
    store,
    watch: true,
    debugLayer: true,
  });
  // Now, so that no player's request has to wait for them.
  void game.residents;
  for (const signal of ["SIGINT", "SIGTERM"]) {
    process.once(signal, () => {
      game.save();
      process.exit();
    });
  }
  console.log(`探宝 is at ${address}\nThe gallery of parts and art is at ${address}gallery.html`);
  if (development) console.log(`The editors are at ${address}editors.html`);
  console.log(`Its world is kept in ${folder}`);
  if (development) console.log("In the game, F2 or 调试 at the top opens the testers' page");
} catch (failure) {
  if (!(failure instanceof StoreError)) throw failure;
  console.error(`The server does not start on the store in ${folder}: ${failure.message}.`);
  console.error("The store is left as it is. STORE names another folder.");
  process.exit(1);
}
