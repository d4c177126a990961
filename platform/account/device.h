#pragma once

#include <string>

#include "engine/data/record.h"

namespace Tovani {

/// What requests tell about the phone.
struct DeviceBase {
    std::string id;
    std::string name;
    std::string model;
    std::string type;

    DeviceBase();
    RECORD(id, name, model, type)
};

std::string wholeDeviceText();  ///< model, name and system level
/// The same in at most 30 characters.
std::string deviceText();

/// Fills the four device fields of a request.
template <class Record>
void takeDevice(Record& record) {
    const DeviceBase device;
    record.device_id = device.id;
    record.device_name = device.name;
    record.device_model = device.model;
    record.device_type = device.type;
}

}  // namespace Tovani
