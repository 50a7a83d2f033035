/**
 * What has the player now: the one answer for whoever would disturb him or lead him elsewhere. What goes on below
 * windows of his own doesn't have him.
 */
import { FakeTricksTypeEm } from "../../message/enums";
import { game } from "../game";
import { GMgr } from "../module/combat/currentFight";
import { DC } from "./DataCenter";
import { enumBlackboard } from "./DataCenter/enumBlackboard";
import { FGUIManager, UINameConst } from "./FGUI";

const isOn = (state: enumBlackboard): boolean => DC.getBoardVal(state) === true;

/** A view that is about to open, or that he sees. */
function isSeen(uiName: string): boolean {
  const { ins } = FGUIManager;
  const view = ins.getPanel(uiName);
  return view ? !ins.isBelowHisOwn(view.ui) : ins.isUIOpening(uiName);
}

/** Each mode has a window of its own for what a fight has ended with, and the team's battle shows it itself. */
function hasResult(): boolean {
  const { openingUIArr, pageNameOrderList } = FGUIManager.ins;
  const battle = FGUIManager.ins.getActivePanel(UINameConst.VQBattleTeamView.uiName);
  const isResult = (name: string) => name.includes("Settlement") && isSeen(name);
  return (
    battle?.ui.m_settlement.visible === true ||
    [...openingUIArr, ...pageNameOrderList].some(isResult)
  );
}

const isFightThere = (): boolean =>
  isOn(enumBlackboard.FightState) || GMgr.claim?.isActiveOpen === true;

const occupations = {
  /** A lesson is under way. */
  guide: () => isOn(enumBlackboard.GuideState),
  story: () => isOn(enumBlackboard.StoryState),
  /** The hero is in a dungeon of the big world. */
  dungeon: () => isOn(enumBlackboard.FightReadyState),
  /** From the moment at which it is certain until he has left its result. That of a duel comes from the server. */
  fight: () => isFightThere() || hasResult() || game.VQFightMgr?.ins.isDueling === true,
  /** On the way through the labyrinth, to a wanted boss or with a team: the scene is theirs. */
  run: () =>
    game.VQTeamCtrl?.data.fightComp !== undefined ||
    game.FakeTricksMgr?.ins.isInRogue() === true ||
    game.FakeTricksMgr?.ins.checkType(FakeTricksTypeEm.GuildChapter) === true,
  /** His team is full, and about to set out. */
  hall: () => game.VQTeamCtrl?.data.isSettingOut === true,
  /** The tomb, or what covers the screen while a scene is exchanged. */
  scene: () => FGUIManager.specialPanelArr.some(isSeen),
} satisfies Record<string, () => boolean>;

export type Occupation = keyof typeof occupations;

/** With one of these; without a name, with anything at all: then what can wait does. */
export function isBusy(...kinds: Occupation[]): boolean {
  const asked = kinds.length > 0 ? kinds : (Object.keys(occupations) as Occupation[]);
  return asked.some((kind) => occupations[kind]());
}

/** Its last blow has not fallen yet. */
export const isMidFight = (): boolean => isFightThere() && !hasResult();
