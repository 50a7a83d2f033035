import { type eUnionJob, eUnionLog } from "../../../../message/enums";
import type { unionLog } from "../../../../message/vq/unionData";
import { VQGuildChekinTbl } from "../../../tbl";
import { VQGuildMgr } from "../VQGuildMgr";

/** A line of the log in words. Names stand in it as typed: it is no markup. */
export function logText({ type, str }: unionLog): string {
  const [name, more = ""] = str.split(" ");
  switch (type) {
    case eUnionLog.sign:
      return `${name}签到：${VQGuildChekinTbl.getCfg(Number(more))?.name ?? ""}`;
    case eUnionLog.cave:
      return `${name}在漏风洞里挖了一铲`;
    case eUnionLog.sameName:
      return `${more}冠了团名，现在叫${name}`;
    case eUnionLog.join:
      return `${name}推门进来，找了个位子坐下`;
    case eUnionLog.leave:
      return `${name}离开了，灯还留着`;
    case eUnionLog.position:
      return `${name}成为${VQGuildMgr.ins.getPosStr(Number(more) as eUnionJob)}`;
    default:
      return str;
  }
}
