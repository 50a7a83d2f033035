import { clock } from "../../../../engine/core";
import { enumChatType } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { DataCenter } from "../../manager/DataCenter";
import { FloatEffect } from "../floatText/FloatEffect";
import { JOINT_CALL } from "./rules";

/** In milliseconds: the guild's chat is for more than one mountain. */
const chatCD = 30_000;

export function whyHoarse(): string | undefined {
  const left = DataCenter.unionMineTeamChatLastTime + chatCD - clock.now;
  return left > 0 ? `嗓子还哑着，${Math.ceil(left / 1000)}秒后再喊` : undefined;
}

/** Calls the members to the joint site, by a line in the guild's chat. */
export function callToJointSite(): void {
  ChatManager.ins.sendChat(enumChatType.family, JOINT_CALL, "", "", () => {
    DataCenter.unionMineTeamChatLastTime = clock.now;
    FloatEffect.upItems("喊出去了，整个团都听见了");
  });
}
