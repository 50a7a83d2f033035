/** What both sides judge by: pieces, the deck's board and its cells, and what all of it gives. */
export * from "./arranging";
export * from "./atlas";
export * from "./growth";
export * from "./pieces";
export * from "./slots";
export * from "./strongest";
export * from "./VQBagData";
