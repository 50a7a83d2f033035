import { game } from "../../game";
import type { FakeWorld } from "./map/FakeWorld";
import type { FakeTricksMgr } from "./mgr/FakeTricksMgr";
import type { FakeWorldMgr } from "./mgr/FakeWorldMgr";
import type { WorldObjectMgr } from "./worldObject/WorldObjectMgr";

/* The world's owners, for what lies below them and cannot import them. Never call one while a module loads. */

export const objects = (): WorldObjectMgr => entered(game.WorldObjectMgr, "WorldObjectMgr").ins;
export const worldMgr = (): FakeWorldMgr => entered(game.FakeWorldMgr, "FakeWorldMgr").ins;
export const world = (): FakeWorld => worldMgr().world;
export const tricks = (): FakeTricksMgr => entered(game.FakeTricksMgr, "FakeTricksMgr").ins;

function entered<T>(manager: T | undefined, name: string): T {
  if (!manager) throw new Error(`${name} has not been loaded`);
  return manager;
}
