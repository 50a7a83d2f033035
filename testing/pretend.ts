import { onTestFinished } from "vitest";
import { game, type Game } from "../client/src/game";

/** Lets these answer in `game` for the length of a test. They need only what the test asks of them. */
export function pretend(features: { [Name in keyof Game]?: unknown }): void {
  for (const [name, pretended] of Object.entries(features)) {
    const real: unknown = Reflect.get(game, name);
    Reflect.set(game, name, pretended);
    // A module that has loaded meanwhile has entered itself, and will not do so again.
    onTestFinished(() => {
      if (Reflect.get(game, name) === pretended) Reflect.set(game, name, real);
    });
  }
}
