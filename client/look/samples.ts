/**
 * `npm run look` opens every view that has no scene of its name, without arguments. So one that
 * needs them has such a scene, in a topic that is listed here: else the last line names the view.
 */
import type { NeedingArgs } from "./frame/viewTypes";

type SceneName =
  | keyof typeof import("./activities.look")
  | keyof typeof import("./antiques.look")
  | keyof typeof import("./arena.look")
  | keyof typeof import("./art.look")
  | keyof typeof import("./beast.look")
  | keyof typeof import("./bigWorld.look")
  | keyof typeof import("./bosses.look")
  | keyof typeof import("./bounties.look")
  | keyof typeof import("./chat.look")
  | keyof typeof import("./combat.look")
  | keyof typeof import("./dog.look")
  | keyof typeof import("./draws.look")
  | keyof typeof import("./equip.look")
  | keyof typeof import("./fights.look")
  | keyof typeof import("./exploring.look")
  | keyof typeof import("./gallery.look")
  | keyof typeof import("./guide.look")
  | keyof typeof import("./idle.look")
  | keyof typeof import("./items.look")
  | keyof typeof import("./kit.look")
  | keyof typeof import("./lingbao.look")
  | keyof typeof import("./lists.look")
  | keyof typeof import("./login.look")
  | keyof typeof import("./luck.look")
  | keyof typeof import("./main.look")
  | keyof typeof import("./notices.look")
  | keyof typeof import("./offers.look")
  | keyof typeof import("./partners.look")
  | keyof typeof import("./passes.look")
  | keyof typeof import("./petGrowth.look")
  | keyof typeof import("./pets.look")
  | keyof typeof import("./popups.look")
  | keyof typeof import("./purchases.look")
  | keyof typeof import("./role.look")
  | keyof typeof import("./shops.look")
  | keyof typeof import("./season.look")
  | keyof typeof import("./sideModes.look")
  | keyof typeof import("./social.look")
  | keyof typeof import("./start.look")
  | keyof typeof import("./tips.look")
  | keyof typeof import("./titles.look")
  | keyof typeof import("./tower.look")
  | keyof typeof import("./weapons.look")
  | keyof typeof import("./windows.look");

export const viewsWithoutScene: Record<Exclude<NeedingArgs, SceneName>, never> = {};
