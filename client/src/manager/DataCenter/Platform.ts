import { page } from "../../../../engine/host";
import { gameSdk } from "../../../channels/gameSdk";
import { LoginFiles } from "../../../loginmodule/login/vo/LoginFiles";
import { GameSocketManager, type Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { RoleInfoCtrlType, type TextCheckKind } from "../../../message/enums";
import { GiftTbl } from "../../tbl";
import { SDKUtils } from "../../utils/SDKUtils";
import { ServerTime } from "../../utils/ServerTime";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { Errors } from "./Errors";

const SIDE_BAR_GIFT = 10254;
/** The global object of the mini-game host that has a side bar. */
export const SIDE_BAR_HOST = "sideBarHost";

export enum SideBarState {
  Hidden = 0,
  Shown = 1,
  Claimable = 2,
  Taken = 3,
}

/** What concerns the publisher's platform: analytics, the text check, its names and its gift. */
export abstract class Platform extends Errors {
  static ShuShuClient(level1: string, level2: string, level3: string, extra = "", num = 0): void {
    GSMIns.send(eCmdType.shushu_client, [num], ["client_activity", level1, level2, level3, extra]);
  }

  /** `VQ_CHANNEL_TEXT_RESULT` brings [code, type, text]; 1 has passed. False: nothing went out. */
  static channelTextCheck(type: TextCheckKind, text: string): boolean {
    return GSMIns.send(eCmdType.channelTextCheck, [type], [text]);
  }

  override init(): void {
    super.init();
    GSMIns.onReply(eCmdType.channelTextCheck, this, this.onChannelTextCheck);
    E.ins.on(EventName.VQ_ROLE_GRADE_CHANGED, this, () => this.onCreateJoin(RoleInfoCtrlType.lvUp));
  }

  /** Who wears the platform's head image bears its name too. */
  getNickname(): string {
    const { headUrl, nickname } = this.selfVo;
    return (headUrl && gameSdk.Ins.sdk?.userNickName) || nickname;
  }

  /** Reports the role to the platform. */
  onCreateJoin(dataType: RoleInfoCtrlType): void {
    const { username, nickname, shipGrade, createtime } = this.selfVo;
    const zoneId = GameSocketManager.selectServerID;
    SDKUtils.reportRole({
      dataType,
      roleID: username,
      roleName: nickname,
      roleLevel: `${shipGrade}`,
      zoneId,
      zoneName: LoginFiles.ins.serverName(zoneId),
      roleCTime: `${createtime}`,
      roleLevelMTime: `${ServerTime.serverTime}`,
    });
  }

  /** The gift for coming into the game from the host's side bar. */
  dySliderStatu(): SideBarState {
    if (!page.getGlobal(SIDE_BAR_HOST)) return SideBarState.Hidden;
    const taken = this.selfVo.giftData.getOne(SIDE_BAR_GIFT)?.[0].count ?? 0;
    if (taken >= (GiftTbl.getCfg(SIDE_BAR_GIFT)?.count ?? Infinity)) return SideBarState.Taken;
    return gameSdk.Ins.sdk?.isJoinFormSideBar ? SideBarState.Claimable : SideBarState.Shown;
  }

  private onChannelTextCheck({ value1, value2 }: Reply<eCmdType.channelTextCheck>): void {
    E.ins.event(EventName.VQ_CHANNEL_TEXT_RESULT, [value2[0], value2[1], value1[1]]);
  }
}

declare module "../E" {
  interface Payloads {
    [EventName.VQ_CHANNEL_TEXT_RESULT]: [result: number, kind?: number, text?: string];
  }
}
