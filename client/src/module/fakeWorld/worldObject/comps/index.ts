/*
 * Ties each component class of the world's objects to the string key it is registered under.
 * Importing this module registers nothing: `registerComps` has to be called, and it then passes
 * the whole table to `WorldObjectCompRegisterMgr`.
 */
import { type CompClass, WorldObjectCompRegisterMgr } from "../WorldObjectCompRegisterMgr";
import { AreaComp } from "./AreaComp";
import { ClickComp } from "./ClickComp";
import { FollowComp } from "./FollowComp";
import { HpBarComp } from "./HpBarComp";
import { InteractiveComp } from "./InteractiveComp";
import { MonsterTitleComp } from "./MonsterTitleComp";
import { MoveComp } from "./MoveComp";
import { RogueBlockComp } from "./rogue/RogueBlockComp";
import { RogueNewBoonSonComp } from "./rogue/RogueNewBoonSonComp";
import { RoguePortComp } from "./rogue/RoguePortComp";
import { RogueTrapComp } from "./rogue/RogueTrapComp";
import { SkinComp } from "./SkinComp";
import { StickToComp } from "./StickToComp";

/**
 * The keys are the words under which an object's data holds a component's part, such as `hpBar` or
 * `rogueBlock`, so both have to change together.
 */
const comps: Record<string, CompClass> = {
  area: AreaComp,
  click: ClickComp,
  follow: FollowComp,
  hpBar: HpBarComp,
  interactive: InteractiveComp,
  monsterTitle: MonsterTitleComp,
  move: MoveComp,
  rogueBlock: RogueBlockComp,
  rogueNewBoon: RogueNewBoonSonComp,
  roguePort: RoguePortComp,
  rogueTrap: RogueTrapComp,
  skin: SkinComp,
  stickTo: StickToComp,
};

export function registerComps(): void {
  // `regClz` takes the key first and returns a function that takes the class, hence the two calls.
  for (const [key, kind] of Object.entries(comps)) WorldObjectCompRegisterMgr.regClz(key)(kind);
}
