/*
 * Ties the trial's events to its screens and starts its fights. Open and close events from the
 * manager and elsewhere end in FGUIManager, and an opening that the server sends unasked becomes
 * an FGFightQinLing. What could disturb a player who is busy, a fight or the screen of a friend's
 * room, goes through onceFree first. The constructor registers all the listeners, so nothing here
 * reacts until the single instance has been asked for once.
 */
import type { ChatCards } from "../../../message/vq/chatCards";
import { eChatType, eTeamtype } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { onceFree } from "../combat/engaged";
import { FightLine, type FightMessage } from "../combat/manager/FightLine";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupCtrl } from "../popup/PopupCtrl";
import { FGFightQinLing } from "./FGFightQinLing";
import { VQQinLingMgr } from "./VQQinLingMgr";
import { QinLingPlayerType, QLSessionType } from "./VQQinLingTypes";

const views = UINameConst;
/**
 * The screens that are closed when the player himself leaves his guild.
 */
const SCREENS = [
  views.VQQinLingMainView,
  views.VQQinLingPreBossView,
  views.VQQinLingBaoKuMainView,
  views.VQQinLingBaoKuBossView,
];

/** Opens and closes the trial's screens, and shows the fights that the server opens for it. */
export class VQQinLingCtrl {
  static get ins(): VQQinLingCtrl {
    return single(VQQinLingCtrl);
  }

  constructor() {
    E.ins
      .on(EventName.VQ_QIN_LING_PRE_OPEN_CLOSE, this, (opens: boolean) =>
        openOrClose(views.VQQinLingPreBossView, opens),
      )
      .on(EventName.VQ_QIN_LING_BAO_KU_MAIN_OPEN_CLOSE, this, (opens: boolean) =>
        openOrClose(views.VQQinLingBaoKuMainView, opens),
      )
      .on(EventName.VQ_QIN_LING_BAO_KU_BOSS_ASSIST_OPEN_CLOSE, this, (opens: boolean) => {
        // The room stands for a while without him: a line that blinks meanwhile changes nothing.
        if (opens) onceFree(openAssistedRoom, { told: "宝库那边等你，忙完就过去" });
        else openOrClose(views.VQQinLingBaoKuBossView, false);
      })
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.VQ_QUIT_GUILD, this, (username: string) => {
        // The event names whoever has left, so another member's leaving must not close anything
        // here.
        if (username === DC.selfVo.username)
          for (const { uiName } of SCREENS) FGUIManager.ins.closePanel(uiName);
      });
    FightLine.ins.on(FightLine.UNASKED, this, (opening: FightMessage) => {
      const [, kind, , endCode] = opening.value2;
      // An opening with an end code other than 0 starts no fight. The fight object is built inside
      // the callback, so the copy of the record that it takes dates from the actual start and not
      // from the message's arrival.
      if (kind === eTeamtype.qinlingTrial && !endCode)
        onceFree(() => VQServerCombatMgr2.ins.begin(new FGFightQinLing(opening)), {
          endsWithLine: true,
        });
    });
    ChatManager.ins.cardKinds.set(eChatType.QinLingRecruit, ({ card }) => {
      const { guid } = card as ChatCards[eChatType.QinLingRecruit];
      // The manager also remembers the guid as wanted, which lets a later record that names this
      // room be accepted.
      VQQinLingMgr.ins.reqApplyTeam(guid, () => FloatEffect.upItems("话带到了，等他点头"));
    });
  }

  /** After a won fight the room has served, and the vault moves on. */
  private onFightOver(kind: number, _code: number, isWin: boolean): void {
    if (kind !== eTeamtype.qinlingTrial) return;
    // FGFightQinLing settles a won room fight through onTeamFightWon, which empties the session
    // without a team update; closing the room's screen and refreshing falls to this method. After
    // a defeat, or with the session still standing, the screen stays and is only updated.
    const isOver = isWin && VQQinLingMgr.ins.session.type === QLSessionType.None;
    if (!isOver) return void E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE);
    FGUIManager.ins.closePanel(views.VQQinLingBaoKuBossView.uiName);
    E.ins.event(EventName.VQ_QIN_LING_REFRESH);
  }
}

function openAssistedRoom(): void {
  const { Assist } = QinLingPlayerType;
  // The call may have waited, and the room may be gone by now; getTeam gives a team only while the
  // session is still that of a helper.
  if (!VQQinLingMgr.ins.getTeam(Assist)) return;
  FGUIManager.ins.createOrOpenPanel2(views.VQQinLingBaoKuBossView, {
    args: Assist,
    showAni: enumWindowAniType.Scale,
    completeCallback: () => PopupCtrl.ins.bringForward(),
  });
}

/**
 * Passes no arguments to the view, which is why the helper's screen is opened by openAssistedRoom
 * and only closed through here.
 */
function openOrClose(view: UIInfo, opens: boolean): void {
  if (opens) FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
  else FGUIManager.ins.closePanel(view.uiName);
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_QIN_LING_PRE_OPEN_CLOSE]: [opens: boolean];
  }
}
