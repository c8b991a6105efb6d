import { documents } from '#/platform/files/folders';
import { sizeOf } from '#/platform/files/local-files';
import { storage } from '#/platform/storage/storage';
import { createOutboxDisk } from './disk';

export const outboxDisk = createOutboxDisk(storage, documents, sizeOf);

/** Deletes the messages that still wait on the device to be sent, and their files. Never fails. */
export const clearOutboxStorage = outboxDisk.clear;
