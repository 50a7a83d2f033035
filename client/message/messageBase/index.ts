export * from "./Client2GameMsgInit";
export * from "./fields";
export * from "./findEntry";
export * from "./MessageBase";
export * from "./MessageUtils";
export * from "./MsgTool";
export * from "./registry";
