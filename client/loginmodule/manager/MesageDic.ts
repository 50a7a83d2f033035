import { ProtoMessage } from "../../message/envelope";
import type { Envelope, EnvelopeType } from "../../message/envelope";

const shared = new Map<string, Envelope>();

/** One envelope object of each type, for all senders: fill it and send it at once. */
export class MessageDic {
  static get msgDic(): ReadonlyMap<string, EnvelopeType> {
    return ProtoMessage.getIns().types;
  }

  static get msgObjDic(): ReadonlyMap<string, Envelope> {
    if (shared.size === 0)
      for (const [name, type] of MessageDic.msgDic) shared.set(name, new type());
    return shared;
  }

  static getMsg<T extends Envelope>(type: EnvelopeType<T>): T {
    for (const [name, known] of MessageDic.msgDic) {
      if (known === type) return MessageDic.msgObjDic.get(name) as T;
    }
    return MessageDic.msgObjDic.get(type.name) as T;
  }
}
