import { fields, MessageBase, MsgTool, OBJECT, type RecordIds, UINT16 } from "../messageBase";

export class VQ_privilegeData extends MessageBase {
  static override DES = fields(() => [["privilegeIds", OBJECT, { type: UINT16 }]]);

  privilegeIds: Record<string, number> = {}; // values by privilege

  /** Keeps the privileges that the source does not name. */
  override copydata(obj: { privilegeIds?: object } | null | undefined): this {
    MsgTool.copyDataObj(Number, this.privilegeIds, obj?.privilegeIds);
    return this;
  }
}

export const VQPrivilegeMsg: RecordIds = {
  7901: VQ_privilegeData,
};
