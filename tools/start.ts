/** Runs the game with its local server. PORT and HOST choose where. */
import { serve } from "./serve";

const DEFAULT_PORT = 8080;

const { address } = await serve({
  port: Number(process.env.PORT ?? DEFAULT_PORT),
  address: process.env.HOST,
  watch: true,
});
console.log(`探宝 is at ${address}\nThe gallery of parts and art is at ${address}gallery.html`);
