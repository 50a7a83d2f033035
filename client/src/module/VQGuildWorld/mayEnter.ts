import { FunctionOpenType } from "../../../message/enums";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** What a member may do only later than enter the guild's world, by its view's name. */
const gates: Partial<Record<string, FunctionOpenType>> = {
  VQGuildEscortView: FunctionOpenType.GuildEscort,
  VQGuildGVGView: FunctionOpenType.guildGVG,
};

/** For whoever leads there by no jump: until then it only tells why not. */
export const mayEnter = (uiName: string): boolean =>
  VQFunctionOpenMgr.ins.isOpen(gates[uiName], true);
