/** Runs the game with its local server. PORT and HOST choose where, STORE the folder of its world. */
import { resolve } from "node:path";
import { DiskStore } from "../server/store/DiskStore";
import { serve } from "./serve";
import { startFault } from "./startFault";

const DEFAULT_PORT = 8080;
const DEFAULT_STORE = "saves";

const folder = resolve(process.env.STORE || DEFAULT_STORE);
const port = process.env.PORT || DEFAULT_PORT;
const address = process.env.HOST || undefined;
try {
  const store = new DiskStore(folder);
  const { development, game, ...site } = await serve({
    port: Number(port),
    address,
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
  console.log(
    `探宝 is at ${site.address}\nThe gallery of parts and art is at ${site.address}gallery.html`,
  );
  if (development) console.log(`The editors are at ${site.address}editors.html`);
  console.log(`Its world is kept in ${folder}`);
  if (development) console.log("In the game, F2 or 调试 at the top opens the testers' page");
} catch (failure) {
  const fault = startFault(failure, { port, address, folder });
  if (!fault) throw failure;
  console.error(fault);
  process.exit(1);
}
