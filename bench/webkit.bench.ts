/**
 * A player's first minutes and more in WebKit, the engine of half of all phones, with pictures in
 * out/webkit. Needs Debian's webkit2gtk-driver and xvfb.
 */
import { playFirstMinutes } from "./firstMinutes";
import { WebKit } from "./WebKit";

if (WebKit.missing) console.log(`  not played: apt install ${WebKit.missing}`);
else await playFirstMinutes(await WebKit.open(540, 1080), "out/webkit");
