/** Commands that reach out of the scene: to windows, the main screen, the sound and the bus. */
import { shape, uiRoot } from "../../../../../../engine";
import { PopupType } from "../../../../../message/enums";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import type { UIInfo } from "../../../../manager/FGUI/UIInfo";
import { SoundUtils } from "../../../../manager/SoundUtils";
import { openFirst } from "../../../popup/besidePopups";
import { PopupCtrl } from "../../../popup/PopupCtrl";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { VQShowItemCtrl } from "../../../VQShowItem/VQShowItemCtrl";
import { isSceneSeen } from "../../isSceneSeen";
import { worldMgr } from "../../scope";
import { noteMiniGame } from "../miniGames";
import type { RecordOf } from "../records";
import { Stories } from "../Stories";
import type { Waits } from "../Waits";
import { CommandComp } from "./CommandComp";

/** By the command's `type`. */
const MINI_GAMES: Record<number, keyof typeof UINameConst | undefined> = {
  1: "VQMiniGameConnectView",
  2: "Dianlu",
  3: "VQOpenTheDoorView",
};

/** For a screen that would come below what the player has won. */
export async function popupsOver(waits: Waits): Promise<void> {
  if (PopupCtrl.ins.isBusy)
    await waits.listening((owner, done) =>
      E.ins.once(EventName.POPUP_ALL_COMPLETE, owner, () => done()),
    );
}

/** For what the whole screen shows of the scene: a popup or a special find would hide it, or lie below it. */
async function untilSceneIsFree(waits: Waits): Promise<void> {
  await popupsOver(waits);
  if (VQShowItemCtrl.ins.isBusy) await waits.condition(() => !VQShowItemCtrl.ins.isBusy);
  await Stories.ins.untilSceneIsSeen(waits);
}

export class ApertureControlCmdComp extends CommandComp<RecordOf<"apertureControlCmd">> {
  protected override run(): void {
    E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { aperture: this.data.scale });
  }
}

export class ChapterStartCmdComp extends CommandComp<object> {
  protected override run(): Promise<void> | undefined {
    const isNew = Stories.ins.opens(LevelMgr.getCurExploreChapterId());
    return isNew ? this.showTitle() : undefined;
  }

  /** After what the last boss has opened. */
  private async showTitle(): Promise<void> {
    await untilSceneIsFree(this.waits);
    // It would lie over the menu, as it goes when that opens.
    const main = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);
    if (main?.ui.m_c8.selectedIndex) return;
    await openFirst(() => showView(this.waits, UINameConst.VQNewChapterView));
  }
}

export class StoryCmdComp extends CommandComp<RecordOf<"storyCmd">> {
  protected override run(): Promise<void> {
    return Stories.ins.tell(this.waits, this.data.dialogGroupId);
  }
}

export class ItemShowCmdComp extends CommandComp<RecordOf<"itemShowCmd">> {
  protected override async run(): Promise<void> {
    worldMgr().pause();
    await this.waits.listening((owner, done) => {
      E.ins
        .on(EventName.OPEN_CLOSE_PANEL, owner, (isOpen, uiName) => {
          if (!isOpen && uiName === UINameConst.VQGetNewFuncView.uiName) done();
        })
        // Also when the window has not come.
        .on(EventName.POPUP_ALL_COMPLETE, owner, () => done())
        .event(EventName.START_POPUP, [PopupType.VQGetFunc, this.data.id]);
    });
    worldMgr().resume();
  }
}

export class SoundPlayCmdComp extends CommandComp<RecordOf<"soundPlayCmd">> {
  protected override run(): void {
    const { stopBgm, bgmId, soundId } = this.data;
    // A screen that he has opened meanwhile keeps its own music.
    const isHeard = !SoundUtils.ins.isAwayFromChapter;
    if (stopBgm && isHeard) SoundUtils.ins.stopMusic();
    if (bgmId && isHeard) SoundUtils.ins.playMusicById(bgmId);
    if (soundId && isSceneSeen()) SoundUtils.ins.playSoundById(soundId);
  }
}

/** `hide` slides the main screen's controls out; `interfaceHide` takes the bottom bar along. */
export class MainViewHideCmdComp extends CommandComp<RecordOf<"mainViewHideCmd">> {
  private hasHidden = false;

  override clear(): void {
    super.clear();
    if (this.hasHidden) showControls(true, true);
  }

  protected override async run(): Promise<void> {
    const { hide, interfaceHide } = this.data;
    if (hide) await untilSceneIsFree(this.waits);
    this.hasHidden = hide || interfaceHide;
    showControls(!hide, !interfaceHide);
  }
}

export class OpenUICmdComp extends CommandComp<RecordOf<"openUICmd">> {
  protected override run(): Promise<void> | undefined {
    const { uiName, param, param2 } = this.data;
    const view = viewNamed(uiName);
    return view && showView(this.waits, view, param2 ? [param, param2] : param);
  }
}

/** Opens a mini game at the level `param`, and goes on when the player leaves it. */
export class MiniGamePipeCmdComp extends CommandComp<RecordOf<"miniGamePipeCmd">> {
  protected override async run(): Promise<void> {
    const view = viewNamed(MINI_GAMES[this.data.type] ?? `of mini game ${this.data.type}`);
    if (!view) return;
    await Stories.ins.untilHisMomentIsOver(this.waits);
    await showView(this.waits, view, this.data.param);
    noteMiniGame(this.data);
  }
}

/** Raises `send`, and waits for `get`; either may be empty. */
export class SendEventCmdComp extends CommandComp<RecordOf<"sendEventCmd">> {
  protected override run(): Promise<void> {
    const { send, get, param } = this.data;
    return this.waits.listening((owner, done) => {
      if (get) E.untyped.once(get, owner, () => done());
      if (send) E.untyped.event(send, param || undefined);
      if (!get) done();
    });
  }
}

export class FlashScreenCmdComp extends CommandComp<RecordOf<"flashScreenCmd">> {
  protected override async run(): Promise<void> {
    const { startTime, maintainTime, endTime, color } = this.data;
    await untilSceneIsFree(this.waits);
    const all = { inset: 0, bleed: true };
    const flash = shape(color || "#FFFFFF", { ...all, alpha: 0, touchable: false }).create();
    uiRoot.addChild(flash);
    try {
      await this.waits.seconds(startTime, (part) => (flash.alpha = part));
      await this.waits.seconds(maintainTime);
      await this.waits.seconds(endTime, (part) => (flash.alpha = 1 - part));
    } finally {
      flash.dispose();
    }
  }
}

/** Until it has closed, or has failed to come. */
function showView(waits: Waits, view: UIInfo, args?: unknown): Promise<void> {
  return waits.viewClosed([view.uiName], (openErrorBack) =>
    FGUIManager.ins.createOrOpenPanel2(view, { args, isActiveOpen: false, openErrorBack }),
  );
}

function viewNamed(uiName: string): UIInfo | undefined {
  const view = UINameConst.getUIInfoByKey(uiName) ?? undefined;
  if (!view) console.error(`a map names the unknown view ${uiName}`);
  return view;
}

function showControls(controls: boolean, bar: boolean): void {
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, controls);
  E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { hasBottomBar: bar });
}
