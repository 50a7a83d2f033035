import { isProp, prop } from "../art/scenes/props";
import { tileArt } from "./tileArt";

export { cell, frameOf, lightColours, sways } from "./tileArt";

/** With all props there are. */
export const { drawn, unlit } = tileArt((name, fire) =>
  isProp(name) ? prop(name, fire) : undefined,
);
