import { eUnionHelp } from "../../../message/enums";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { whyNoHelp } from "./rules";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";

/** For `offer`: why nobody can be called to a science under way. */
export function whyNoScienceHelp(id: number): string | undefined {
  const learning = VQGuildScienceMgr.ins.getLearning(id);
  const request = VQGuildHelpMgr.ins.getOneByStr(`${id}`, eUnionHelp.science);
  return learning && whyNoHelp(learning, request !== undefined);
}
