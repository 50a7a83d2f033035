/** Runs the game with its local server. PORT and HOST choose where. */
import { serve } from "./serve";

const DEFAULT_PORT = 8080;

const { address } = await serve({
  port: Number(process.env.PORT ?? DEFAULT_PORT),
  address: process.env.HOST,
  watch: true,
  // Not for a page that other machines can reach.
  debugLayer: !process.env.HOST,
});
console.log(`探宝 is at ${address}\nThe gallery of parts and art is at ${address}gallery.html`);
if (!process.env.HOST) console.log("In the game, F2 or 调试 at the top opens the testers' page");
