import type { eCmdType } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { single } from "../../single";

/** Sends what the ruin hunt asks for. Its managers hear the replies. */
export class VQGuildRuinHuntNet {
  static get ins(): VQGuildRuinHuntNet {
    return single(VQGuildRuinHuntNet);
  }

  sendMsg(type: eCmdType.guildTrap, value: [action: number, keyhole?: number]): boolean {
    return ask(this, type, { value });
  }
}
