import { FunctionOpenType } from "../../../message/enums";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** What a member may do only later than enter the guild's world, by its view's name. */
const gates: Partial<Record<string, FunctionOpenType>> = {
  VQGuildForbiddenLandView: FunctionOpenType.GuildJindi,
  VQGuildEscortView: FunctionOpenType.GuildEscort,
  VQGuildGVGView: FunctionOpenType.guildGVG,
  VQGuildWonderView: FunctionOpenType.GuildWonder,
};

/** For whoever leads there by no jump: until then it only tells why not. */
export const mayEnter = (uiName: string, showsHint = true): boolean =>
  VQFunctionOpenMgr.ins.isOpen(gates[uiName], showsHint);
