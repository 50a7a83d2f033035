/*
 * Ties the keys of the script records to the component classes that play them, and enters the
 * pairs in the register of world object components. An object made with data such as `{ storyCmd:
 * { dialogGroupId } }` names its command by the same key. The room set-up calls the registration
 * before it makes the objects of a room.
 */
import {
  type CompClass,
  WorldObjectCompRegisterMgr,
} from "../../worldObject/WorldObjectCompRegisterMgr";
import { FakeBattleCmdComp } from "../fight/FakeBattleCmdComp";
import { FakeRogueBattleCmdComp, FakeRogueBossBattleCmdComp } from "../fight/rogueFights";
import type { ScriptData } from "../records";
import * as altar from "./altarCommands";
import { AreaEffectComp } from "./AreaEffectComp";
import { BossWantedCmdComp } from "./BossWantedCmdComp";
import { BubbleFacilCmdComp } from "./BubbleFacilCmdComp";
import { CameraCmdComp, CameraShakeCmdComp } from "./cameraCommands";
import { ClawComp } from "./ClawComp";
import * as figure from "./figureCommands";
import { JumpCmdComp } from "./JumpCmdComp";
import { LightLinkCmdComp } from "./LightLinkCmdComp";
import { MainLevelCmdComp } from "./MainLevelCmdComp";
import { MainViewUIEffectCmdComp } from "./MainViewUIEffectCmdComp";
import { MoveCmdComp } from "./MoveCmdComp";
import { ProsheticsCmdComp } from "./ProsheticsCmdComp";
import * as screen from "./screenCommands";
import { ShootCmdComp } from "./ShootCmdComp";
import { TeamFightCmdComp } from "./TeamFightCmdComp";

/**
 * A key must match the record's key to the letter, the capital in `LightLinkCmd` included. The
 * type refuses a key that `ScriptData` lacks, but as it is partial, a key left out here compiles
 * without a word.
 */
const components: Partial<Record<keyof ScriptData, CompClass>> = {
  actionCmd: figure.ActionCmdComp,
  altar: altar.AltarComp,
  altarAniExeCmd: altar.AltarAniExeCmdComp,
  areaEffect: AreaEffectComp,
  apertureControlCmd: screen.ApertureControlCmdComp,
  bossWantedCmd: BossWantedCmdComp,
  bubbleFacilCmd: BubbleFacilCmdComp,
  cameraCmd: CameraCmdComp,
  cameraShakeCmd: CameraShakeCmdComp,
  changeSkinDirCmd: figure.ChangeSkinDirCmdComp,
  chapterStartCmd: screen.ChapterStartCmdComp,
  claw: ClawComp,
  dogHideCmd: figure.DogHideCmdComp,
  dropPointCmd: figure.DropPointCmdComp,
  fakeBattleCmd: FakeBattleCmdComp,
  fakeRogueBattleCmd: FakeRogueBattleCmdComp,
  fakeRogueBossBattleCmd: FakeRogueBossBattleCmdComp,
  flashScreenCmd: screen.FlashScreenCmdComp,
  itemShowCmd: screen.ItemShowCmdComp,
  jumpCmd: JumpCmdComp,
  LightLinkCmd: LightLinkCmdComp,
  mainLevelCmd: MainLevelCmdComp,
  mainViewHideCmd: screen.MainViewHideCmdComp,
  mainViewUIEffectCmd: MainViewUIEffectCmdComp,
  miniGamePipeCmd: screen.MiniGamePipeCmdComp,
  moveCmd: MoveCmdComp,
  openUICmd: screen.OpenUICmdComp,
  playActionAndExeAltarCmd: altar.PlayActionAndExeAltarCmdComp,
  prosheticsCmd: ProsheticsCmdComp,
  removeCmd: figure.RemoveCmdComp,
  sendEventCmd: screen.SendEventCmdComp,
  shootCmd: ShootCmdComp,
  soundPlayCmd: screen.SoundPlayCmdComp,
  storyCmd: screen.StoryCmdComp,
  teamFightCmd: TeamFightCmdComp,
  visibleCmd: figure.VisibleCmdComp,
};

/**
 * Runs again for each room that is set up, with the same pairs, so entering a class twice must do
 * no harm.
 */
export function registerCommands(): void {
  // `regClz(key)` gives back a function that takes the class, in the way of a decorator applied by
  // hand.
  for (const [key, kind] of Object.entries(components))
    WorldObjectCompRegisterMgr.regClz(key)(kind);
}
