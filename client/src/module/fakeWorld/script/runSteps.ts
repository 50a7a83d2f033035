import type { WorldObject } from "../worldObject/WorldObject";
import { Abandoned } from "./Waits";

/** Plays an object's steps one after another. It fails if the object is removed under a step. */
export async function runSteps(object: WorldObject): Promise<void> {
  const { id } = object;
  const steps = [...object.getAllSteps()];
  for (const { method, caller, args, isDeferred } of steps) {
    if (object.id !== id) throw new Abandoned();
    const task: unknown = Reflect.apply(method, caller, args);
    if (task && !isDeferred) await task;
  }
}
